/** Under this path the pages find the files that were fetched after the installation. */
export const FETCHED_MODELS_PATH = "/fetched-models/";

/** The status of a file there that is missing for good. */
export const GONE = 410;
