export { MicScreen as default } from '@/shell/onboarding/mic-screen';
