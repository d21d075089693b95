/** How the gateway's answers reach the app's shell, which lies above the services: one handler for each event. */
type Handler = (() => void) | null;

let unauthorized: Handler = null;
let blocked: Handler = null;
let signedIn: Handler = null;
let sessionEnded: Handler = null;

/** Told that the gateway no longer knows the learner's token. */
export function setUnauthorizedHandler(handler: Handler) {
  unauthorized = handler;
}
export const notifyUnauthorized = () => unauthorized?.();

/** Told that the gateway is closed for maintenance, or this app too old for it. */
export function setBlockedHandler(handler: Handler) {
  blocked = handler;
}
export const notifyBlocked = () => blocked?.();

export function setSignedInHandler(handler: Handler) {
  signedIn = handler;
}
export const notifySignedIn = () => signedIn?.();

/** Told that the learner has gone. This one runs the other way, from the shell to the sample data. */
export function setSessionEndedHandler(handler: Handler) {
  sessionEnded = handler;
}
export const notifySessionEnded = () => sessionEnded?.();
