export { VoiceModeScreen as default } from '@/account/voice/voice-mode-screen';
