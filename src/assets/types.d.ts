/**
 * Types imports of these assets as numbers, the form in which React Native refers to a bundled
 * asset.
 */
declare module '*.png' {
  const source: number;
  export default source;
}

declare module '*.onnx' {
  const source: number;
  export default source;
}

declare module '*.webm' {
  const source: number;
  export default source;
}
