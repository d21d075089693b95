export { ScenariosScreen as default } from '@/conversation/scenarios/scenarios-screen';
