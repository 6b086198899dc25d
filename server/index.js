// What the game asks of its server beyond logins and storage. Players' sessions call these functions; the server's own
// key, which lies in every copy of the game, isn't enough.

var INVALID_ARGUMENT = 3, PERMISSION_DENIED = 7;
var MERGE_CODE = { collection: "MergeCodes", key: "Code" };  // of the player who asked for it last
var MERGE_CODE_SECONDS = 60;
var ANALYTICS_IDS = "AnalyticsIds";
var LONGEST_KEY = 128, LONGEST_ARGUMENT = 1024;

function InitModule(ctx, logger, nk, initializer) {
    checkLoginTables(nk);
    initializer.registerRpc("server_time", serverTime);
    initializer.registerRpc("link_analytics_id", linkAnalyticsId);
    initializer.registerRpc("unlink_analytics_id", unlinkAnalyticsId);
    initializer.registerRpc("get_merge_code", getMergeCode);
    initializer.registerRpc("merge_account", mergeAccount);
}

function playerOf(ctx) {
    if (!ctx.userId) throw { message: "Only players may call this.", code: PERMISSION_DENIED };
    return ctx.userId;
}

// A long one could be nested so deeply that reading it takes all of the server's memory.
function argumentOf(payload) {
    if (payload.length > LONGEST_ARGUMENT) throw { message: "This is too long.", code: INVALID_ARGUMENT };
    return JSON.parse(payload);
}

function now() {
    return Math.floor(Date.now() / 1000);
}

function serverTime() {
    return JSON.stringify({ seconds: now() });
}

// A player has one for each of his installs, and none where he wants no analytics.
function analyticsIdOf(ctx, payload) {
    var id = argumentOf(payload).id;
    if (typeof id !== "string" || !id || id.length > LONGEST_KEY) throw { message: "This is no id.", code: INVALID_ARGUMENT };
    return { collection: ANALYTICS_IDS, key: id, userId: playerOf(ctx) };
}

function linkAnalyticsId(ctx, logger, nk, payload) {
    var record = analyticsIdOf(ctx, payload);
    record.value = {};
    record.permissionRead = record.permissionWrite = 0;
    nk.storageWrite([record]);
    return "{}";
}

function unlinkAnalyticsId(ctx, logger, nk, payload) {
    nk.storageDelete([analyticsIdOf(ctx, payload)]);
    return "{}";
}

// Those of an account that nobody can log in to any more. Each install tells its own again, if it may.
function forgetAnalyticsIds(nk, player) {
    var known = nk.storageList(player, ANALYTICS_IDS, 100).objects || [];
    nk.storageDelete(known.map(function (record) {
        return { collection: record.collection, key: record.key, userId: player };
    }));
}

// --- two accounts of one player become one

// Proves, once and for a short time, that whoever shows it is logged in to this account.
function getMergeCode(ctx, logger, nk) {
    var player = playerOf(ctx), secret = nk.uuidv4();
    nk.storageWrite([{
        collection: MERGE_CODE.collection, key: MERGE_CODE.key, userId: player,
        value: { secret: secret, end: now() + MERGE_CODE_SECONDS }, permissionRead: 0, permissionWrite: 0
    }]);
    return JSON.stringify({ code: player + "/" + secret });
}

// Gives the account that showed the code, which can't be shown again.
function redeemMergeCode(nk, code) {
    var parts = String(code).split("/"), refused = { message: "This code isn't valid.", code: INVALID_ARGUMENT };
    if (!/^[0-9a-f-]{36}$/.test(parts[0])) throw refused;
    var place = { collection: MERGE_CODE.collection, key: MERGE_CODE.key, userId: parts[0] };
    var kept = nk.storageRead([place])[0];
    if (!kept || kept.value.secret !== parts[1] || !(kept.value.end >= now())) throw refused;
    place.version = kept.version;
    try {
        nk.storageDelete([place]);
    } catch (error) {  // somebody was faster
        throw refused;
    }
    return parts[0];
}

// Every login of the other account leads to the caller's from now on. It all happens in one statement, so that no login
// can be lost on the way. The other account's records stay where they are; the game has merged what is better in them.
function mergeAccount(ctx, logger, nk, payload) {
    var kept = playerOf(ctx), other = redeemMergeCode(nk, argumentOf(payload).code);
    if (other === kept) throw { message: "These are one account already.", code: INVALID_ARGUMENT };
    moveLogins(nk, other, kept);
    forgetAnalyticsIds(nk, other);
    nk.sessionLogout(other);
    return "{}";
}

// The server has no function for this, so that its own tables are changed.
function moveLogins(nk, from, to) {
    nk.sqlExec(
        "WITH login AS (SELECT custom_id FROM users WHERE id = $2 AND custom_id IS NOT NULL)," +
        " freed AS (UPDATE users SET custom_id = NULL WHERE id = $2)," +
        " moved AS (UPDATE user_device SET user_id = $1 WHERE user_id = $2)" +
        " INSERT INTO user_device (id, user_id) SELECT custom_id, $1 FROM login", [to, from]);
}

// An upgrade may have made these tables others. Then the server doesn't start: better than players who can't merge.
function checkLoginTables(nk) {
    var nobody = "ffffffff-ffff-ffff-ffff-ffffffffffff";
    try {
        moveLogins(nk, nobody, nobody);
    } catch (error) {
        throw "This version of the game server keeps logins in other tables than moveLogins in index.js knows: " + error;
    }
}
