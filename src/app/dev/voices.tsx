export { DevVoices as default } from '@/voice/dev/dev-voices';
