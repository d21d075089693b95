/*
 * Opens the conversation or its summary by address in a test. The two real screens read their
 * place from the route's parameters, while the remaining routes lead to an empty screen.
 */
import { useLocalSearchParams } from 'expo-router';
import { readConversationPlace, readSummaryPlace } from '@/shell/navigation/conversation-links';
import { Empty, open } from '@/shell/testing/walk';
import { SummaryScreen } from '../summary/summary-screen';
import { ConversationScreen } from '../talk/conversation-screen';

const Conversation = () => <ConversationScreen place={readConversationPlace(useLocalSearchParams())} />;
const Summary = () => <SummaryScreen place={readSummaryPlace(useLocalSearchParams())} />;

const ROUTES = {
  index: Empty,
  today: Empty,
  path: Empty,
  'me/voice': Empty,
  'conversation/[scenarioId]': Conversation,
  'conversation/summary': Summary,
};

/**
 * The default address names the scenario that `sessionOf` uses too.
 */
export const openConversation = (address = '/conversation/hotel') => open(ROUTES, address);
