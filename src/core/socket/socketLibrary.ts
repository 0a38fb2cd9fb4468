// A module of its own gives its script a name: scripts/gatherScripts.mjs puts it to what a log-in needs.
export { io } from 'socket.io-client';
