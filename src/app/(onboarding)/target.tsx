export { TargetScreen as default } from '@/shell/onboarding/target-screen';
