import { notBuiltScreen } from '@/core/layout/notBuiltScreen';
import type { PieId } from '@/core/schemas/pies';

/** Shares a pie of the customer's with the community. */
export const pieSocialScreen = notBuiltScreen<{ pieId: PieId }>('pieSocial');
