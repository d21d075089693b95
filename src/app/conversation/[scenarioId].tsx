import { useLocalSearchParams } from 'expo-router';
import { readConversationPlace } from '@/conversation/links';
import { ConversationScreen } from '@/conversation/talk/conversation-screen';

export default function ConversationRoute() {
  return <ConversationScreen place={readConversationPlace(useLocalSearchParams())} />;
}
