/*
 * Shows the library item that `id` names, mounted anew for another id; an absent or empty id
 * redirects to the library.
 */
import { Redirect } from 'expo-router';
import { PATH_ROUTES } from '@/shell/navigation/path-routes';
import { useTextParams } from '@/shell/navigation/route-params';
import { LibraryItemScreen } from '@/tabs/library/item/library-item-screen';

export default function LibraryItemRoute() {
  const { id } = useTextParams();
  return id ? <LibraryItemScreen key={id} itemId={id} /> : <Redirect href={PATH_ROUTES.library} />;
}
