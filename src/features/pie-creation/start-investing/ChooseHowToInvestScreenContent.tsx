/*
 * Offers a plain list of ways to begin: creating a pie, picking single instruments, or leaving it
 * for now. The actions come from the helpers shared with the suggested pies screens, so both kinds
 * of start lead on in the same way.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { useOptionalScreenProps } from '@/core/layout/screenProps';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { ListItem } from '@/core/ui/ListItem';
import { pickInstrumentsInstead, useSuggestedPiesBottomActionsProps, useSuggestedPiesOnCreateCustomPiePress } from './suggestedPiesActions';

/** Where no ready-made pies are offered: a pie of one's own, single instruments, or nothing yet. */
export function ChooseHowToInvestScreenContent() {
  const translate = useTranslate();
  // Undefined when there is no surrounding screen; the button then has nothing to call.
  const close = useOptionalScreenProps()?.navigation?.close;
  const depositInstead = useSuggestedPiesBottomActionsProps();
  // The shared bottom actions are spread last, so a secondary button among them replaces the plain
  // "not now", and the order of the two matters. The hook for the first item is called within the
  // markup, which works because nothing returns earlier and it therefore runs at every render.
  return (
    <CoreScrollView
      contentContainerStyle={{ paddingTop: 10 }}
      bottomActionsProps={{ secondaryButton: { text: translate('UIControls.notNow'), onPress: close }, ...depositInstead }}
    >
      <CoreView paddingHorizontal={20} paddingBottom={20} gap={5}>
        <CoreText.Heading role="heading">{translate('create-pie.how-to-invest')}</CoreText.Heading>
        <CoreText.ContentLight color="text2">{translate('create-pie.how-to-invest.description')}</CoreText.ContentLight>
      </CoreView>
      <ListItem.RightArrow
        title={translate('create-pie.how-to-invest.pie')}
        description={translate('create-pie.how-to-invest.pie.description')}
        bottomSeparator
        onPress={useSuggestedPiesOnCreateCustomPiePress()}
      />
      <ListItem.RightArrow
        title={translate('create-pie.how-to-invest.instruments')}
        description={translate('create-pie.how-to-invest.instruments.description')}
        onPress={pickInstrumentsInstead}
      />
    </CoreScrollView>
  );
}
