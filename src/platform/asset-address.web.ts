/** In a browser a picture is imported as a record, and any other file as its address. */
export const assetAddress = (asset: string | { uri: string }): string =>
  typeof asset === 'string' ? asset : asset.uri;
