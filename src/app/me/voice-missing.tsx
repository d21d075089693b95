export { VoiceMissingScreen as default } from '@/account/voice/voice-missing-screen';
