import { useTranslate } from '@/core/l10n/useTranslate';
import type { PromoProps } from '@/core/ui/components/Promo';
import { ReadyMadeSmallImage } from '@/core/ui/images/investingImages';
import { useOpenCreatePie } from '@/features/pie-creation/openCreatePieFlow';

/** Invites to ready-made pies. The id is also where the way to them began. */
export function useInvestInPiesPromoProps(id: string, isDefaultOption = false): PromoProps {
  const translate = useTranslate();
  const { open } = useOpenCreatePie({ mode: 'choose-pie-type', sourceUI: id, initialTab: 'institutional' });
  return {
    id,
    text: translate('promo.invest-in-pies.title'),
    buttonText: translate('promo.invest-in-pies.button'),
    ImageComponent: ReadyMadeSmallImage,
    onPress: () => open(),
    highlight: isDefaultOption ? translate('label.default-option') : undefined,
  };
}
