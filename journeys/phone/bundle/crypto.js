exports.subtle = globalThis.subtleCrypto;
