import { FETCHED_MODELS_PATH, GONE } from "../../../shell/fetched-files";
import { FETCHED_MODELS, type FetchedModel, type ModelAbsence } from "../fetched-models";

export const modelAddress = (model: FetchedModel) => FETCHED_MODELS_PATH + FETCHED_MODELS[model];

/** Null for a model that is there. Asks anew each time, since the file may arrive while the application runs. */
export async function findModelAbsence(model: FetchedModel): Promise<ModelAbsence | null> {
  const answer = await fetch(modelAddress(model), { method: "HEAD", cache: "no-store" }).catch(() => null);
  if (answer?.ok) return null;
  return answer?.status === GONE ? "modelLeftOut" : "modelMissing";
}

export const hasModel = async (model: FetchedModel) => (await findModelAbsence(model)) === null;
