import type { ReactNode } from 'react';
import type { PieId } from '@/core/schemas/pies';
import { notBuilt } from '@/core/util/notBuilt';

// Pies that follow the one that they were copied from

/** Whether the original has changed since the customer last looked; `fallback` where nobody can tell. */
export const useIsPieUpdateAvailable = (_pieId: PieId, fallback: boolean): boolean =>
  notBuilt("changes in a copied pie's original", fallback);

/** The same for whoever asks once. */
export const getIsPieUpdateAvailable = (_pieId: PieId): boolean => notBuilt("changes in a copied pie's original", false);

/** When a community original changed last, in milliseconds. */
export const useOriginalPieLatestUpdate = (_pieId: PieId): number | undefined => notBuilt("changes in a copied pie's original", undefined);
export const useOriginalPieName = (_pieId: PieId): string | undefined => notBuilt("the name of a copied pie's original", undefined);

/** Lets the customer look at the changes and take them over. */
export const useReviewPieUpdate = (_pieId: PieId): (() => void) => notBuilt("reviewing changes in a copied pie's original", () => {});

/** From which pie it was copied; a press leads to the link. */
export const PieLinkInfoPreview = (_props: { pieId: PieId; shouldOpenLinkInfo?: boolean }): ReactNode =>
  notBuilt('which pie a pie was copied from', null);
