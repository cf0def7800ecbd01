import { FETCHED_MODELS_PATH } from "../../../shell/fetched-files";
import { FETCHED_MODELS, type FetchedModel } from "../fetched-models";

export const modelAddress = (model: FetchedModel) => FETCHED_MODELS_PATH + FETCHED_MODELS[model];

/** Asks anew each time, since the file may arrive while the application runs. */
export async function hasModel(model: FetchedModel): Promise<boolean> {
  const answer = await fetch(modelAddress(model), { method: "HEAD", cache: "no-store" }).catch(() => null);
  return answer?.ok ?? false;
}
