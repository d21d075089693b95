export { AnswerScreen as default } from '@/placement/onboarding/part-screens';
