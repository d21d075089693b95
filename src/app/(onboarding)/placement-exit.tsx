export { EarlyExitScreen as default } from '@/placement/onboarding/early-exit-screen';
