/*
 * Answers through `notBuilt`, handing it a disabled card feature.
 */
import { notBuilt } from '@/core/util/notBuilt';

const none = { isCardFeatureEnabled: false };

export const useCardsFeatureFlags = (): typeof none => notBuilt('whether this customer may have a card', none);
