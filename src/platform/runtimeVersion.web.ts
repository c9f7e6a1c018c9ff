/** Empty: the browser build contains no React Native. */
export const runtimeVersion = '';
