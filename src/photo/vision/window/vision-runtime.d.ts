/**
 * Types the runtime's loader module, whose default export stays `unknown`.
 */
declare module "@mediapipe/tasks-vision/vision_wasm_module_internal.js" {
  const createRuntime: unknown;
  export default createRuntime;
}
