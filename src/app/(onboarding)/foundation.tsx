export { FoundationWelcomeScreen as default } from '@/shell/onboarding/foundation-welcome-screen';
