import { Image } from 'react-native';

/** Where a picture or a clip that is built into the app can be loaded from. */
export const assetAddress = (asset: number): string => Image.resolveAssetSource(asset)?.uri ?? '';
