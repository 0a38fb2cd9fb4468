import { useTranslate } from '@/core/l10n/useTranslate';
import { ScreenHeaderDefaultTitleText } from '@/core/layout/ScreenHeader';
import type { ScreenProps } from '@/core/layout/screenProps';
import { CoreButton } from '@/core/ui/CoreButton';
import type { SharedPieParams } from '../SharedPieScreenContent';
import { useSocialPie } from '../socialPies';
import { openSocialPieMenu } from './openSocialPieMenu';

export function SharedPieMenuButton({ pieId }: ScreenProps<SharedPieParams>) {
  const translate = useTranslate();
  const pie = useSocialPie(pieId);
  return pie ? (
    <CoreButton.Icon
      icon="more"
      iconSize={24}
      aria-label={translate('Accessibility.more')}
      onPress={() => openSocialPieMenu(pie)}
      testID="social-pie-menu"
    />
  ) : null;
}

/** Whoever opens it knows only its id. */
export const SharedPieTitle = ({ pieId }: ScreenProps<SharedPieParams>) => (
  <ScreenHeaderDefaultTitleText textAlign="center">{useSocialPie(pieId)?.name}</ScreenHeaderDefaultTitleText>
);
