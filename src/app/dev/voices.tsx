export { DevVoices as default } from '@/voice/dev-voices';
