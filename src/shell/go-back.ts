import { type Href, useNavigation, useRouter } from 'expo-router';

export function useCanGoBack(): boolean {
  return useNavigation().canGoBack();
}

/** Back to the screen before, or to `href` when a link opened this one first. */
export function useGoBack(href: Href): () => void {
  const router = useRouter();
  return () => (router.canGoBack() ? router.back() : router.replace(href));
}
