#pragma once
#include <vector>

#include "engine/assets/Template.h"

// Who lives in the city, and how many come.
class CitizenSettings : public DataAsset {
public:
    // The first ones are the pets, in the order of EPet.
    const std::vector<AssetReference<Template>>& CharactersAssets() const { return characterAssets; }
    int PopulationIncomeMin() const { return _populationIncomeMin; }  // after a won level
    int PopulationIncomeMax() const { return _populationIncomeMax; }  // itself excluded
    int RescuePopulation() const { return _rescuePopulation; }
    int MaxPopulationInTownhall() const { return _maxPopulationInTownhall; }  // who are shown there

    FIELDS(characterAssets, _populationIncomeMin, _populationIncomeMax, _rescuePopulation, _maxPopulationInTownhall)

private:
    std::vector<AssetReference<Template>> characterAssets;
    int _populationIncomeMin = 15, _populationIncomeMax = 20, _rescuePopulation = 10, _maxPopulationInTownhall = 15;
};
