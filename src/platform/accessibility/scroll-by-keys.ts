import type { ScrollView } from 'react-native';

/** A phone's keyboard and screen reader scroll any page. */
export function letKeysScroll(_view: ScrollView | null) {}
