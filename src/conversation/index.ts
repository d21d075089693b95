// What other features may take from here. The linter refuses every other way in.
export { RescueCard } from './dock/rescue-card';
export { TurnNotice } from './dock/turn-notice';
export { VoiceDock } from './dock/voice-dock';
export { ON_DARK } from './on-dark';
export { Transcript } from './talk/transcript';
export { useConversation } from './turns/use-conversation';
