import { z } from "zod";
import type { PetProfileStore } from "../../companions/profiles/main/pet-profile-store";
import { ultraVideoSubjectKindSchema } from "../../photo/cloud/full-body-reference";
import type { OrderBook } from "../../photo/cloud/main/order-book";
import { FULL_BODIES, fullBodyOrderName } from "../../photo/cloud/main/picture-requests";
import type { FullBodyOrder, UltraVideoFullBodyRequest } from "../records/video-requests";

const detailsSchema = z.object({
  petId: z.string(),
  subjectKind: ultraVideoSubjectKindSchema,
  sourceDataUrl: z.string(),
});

/** The active companion's photos that the cloud completes, each until the user confirms a character or gives it up. */
export class FullBodyOrders {
  constructor(
    private readonly orders: OrderBook,
    private readonly profiles: PetProfileStore,
  ) {}

  /** Whether a picture that is paid for would be lost with the process. */
  get isAtStake(): boolean {
    return this.orders.isAtStake(FULL_BODIES);
  }

  detailsOf({ subjectKind, sourceDataUrl }: UltraVideoFullBodyRequest): z.infer<typeof detailsSchema> {
    return { petId: this.profiles.activePetId, subjectKind, sourceDataUrl };
  }

  giveUp(requestId: string): Promise<void> {
    return this.orders.settle(fullBodyOrderName(requestId));
  }

  /** The latest first. */
  async list(): Promise<FullBodyOrder[]> {
    const found = await this.orders.list(FULL_BODIES);
    return found.flatMap(({ id: requestId, details, isLost }) => {
      const { petId, ...photo } = detailsSchema.safeParse(details).data ?? {};
      return "sourceDataUrl" in photo && petId === this.profiles.activePetId ? { requestId, isLost, ...photo } : [];
    });
  }
}
