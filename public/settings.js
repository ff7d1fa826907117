// What this deployment decides: hosts, ids and switches, by the names in src/settings.ts.
// A value that is left out keeps its default, which is a platform on the client's own host.
window.settings = {}
