export { SkippedScreen as default } from '@/placement/onboarding/skipped-screen';
