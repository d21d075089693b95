/*
 * Opens the custom scenario screen with its kind fixed to 'interview'.
 */
import { CustomScenarioScreen } from '@/conversation/custom/custom-scenario-screen';

export default () => <CustomScenarioScreen kind="interview" />;
