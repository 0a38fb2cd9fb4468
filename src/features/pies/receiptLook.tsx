import type { Translate } from '@/core/l10n/translate';
import { LayoutPresets } from '@/core/layout/layoutModel';
import type { ScreenRegistration } from '@/core/layout/registry';
import { CoreView, fillParent } from '@/core/ui/CoreView';

const HeaderBackground = () => <CoreView {...fillParent} backgroundColor="brandBackground" />;

/** Of a screen with a receipt: it lies on the brand's colour, and so does its header. */
export const createReceiptLook = (getLabel: (translate: Translate) => string | undefined) =>
  ({
    header: { getLabel, BackgroundComponent: HeaderBackground, getNavigationButtonsColor: ({ white }) => white },
    layouts: LayoutPresets.SingleColumn(),
    getContentBackgroundColor: ({ brandBackground }) => brandBackground,
  }) satisfies Partial<ScreenRegistration>;
