export { SelfLevelScreen as default } from '@/shell/onboarding/self-level-screen';
