import { DefaultModalPresentationOptions, LayoutPresets, type ModalPresentationOptions } from '@/core/layout/layoutModel';
import { lazy, preload } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import type { PieId } from '@/core/schemas/pies';
import { InstrumentScreenIds } from '@/features/instruments/instrumentScreenIds';
import { PieMenuButton } from './menu/PieMenuButton';
import { PieScreenTitle } from './page/PieScreenTitle';
import { getPieOrigin } from './pieOrigin';
import { PieScreenIds } from './pieScreenIds';
import { getPieName } from './pieStore';

export type PieScreenParams = {
  pieId: PieId;
  sourceUI: string;
  shouldSelectInitialTab?: boolean;
  /** Shows at once which pie it was copied from. */
  shouldOpenLinkInfo?: boolean;
};

/** Room for the pie and its holdings side by side. */
const modalPresentation: ModalPresentationOptions = {
  type: 'condition',
  if: { minWidth: 900, minHeight: 500 },
  then: { type: 'modal', staticHeight: true, maxWidth: 860 },
  else: DefaultModalPresentationOptions,
};

/** A pie: what it is worth, what fills it, and what it holds. */
export const pieScreen = registerScreen<PieScreenParams>({
  id: 'pie',
  header: { getTitle: (_translate, { pieId }) => getPieName(pieId), TitleComponent: PieScreenTitle, buttons: [PieMenuButton] },
  layouts: LayoutPresets.SingleColumn([...PieScreenIds, ...InstrumentScreenIds], [], modalPresentation),
  persistableParams: ['pieId', 'sourceUI'],
  content: lazy(async () => {
    const [{ PieScreenContent }] = await Promise.all([import('./page/PieScreenContent'), preload(getPieOrigin())]);
    return PieScreenContent;
  }),
});
