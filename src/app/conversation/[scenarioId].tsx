/*
 * Turns the route's parameters into a place and gives the screen that, not the raw parameters.
 */
import { useLocalSearchParams } from 'expo-router';
import { ConversationScreen } from '@/conversation/talk/conversation-screen';
import { readConversationPlace } from '@/shell/navigation/conversation-links';

export default function ConversationRoute() {
  return <ConversationScreen place={readConversationPlace(useLocalSearchParams())} />;
}
