import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useReduxAction, useReduxState } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { Hints } from '@/core/schemas/hints';
import { filterFalsy } from '@/core/util/collections';
import { CoreAnimations } from '../CoreAnimations';
import { CoreText } from '../CoreText';
import { CoreView, type CoreViewProps } from '../CoreView';
import { AllHiddenHintsByCategory, type HintCategory, type HintIdentity, getIsHintHidden, hintsSlice } from '../hints';
import { HorizontalSeparator } from '../separators';
import { openActionSheet } from './openActionSheet';

type HintKey = { [Category in HintCategory]: `hints.${Category}.${keyof NonNullable<Hints[Category]> & string}` }[HintCategory];

type Props = HintIdentity &
  Pick<CoreViewProps, 'marginTop' | 'marginBottom' | 'marginHorizontal' | 'testID'> & { showSeparatorWhenHidden?: boolean };

/** A short explanation within a screen. A press hides it, or all of its kind. */
export function Hint({ id, category, showSeparatorWhenHidden, ...box }: Props) {
  const translate = useTranslate();
  const hint = { id, category } as HintIdentity;
  const isHidden = useReduxState((state) => getIsHintHidden(state, hint));
  const hideHint = useReduxAction(hintsSlice.actions.hideHint);
  const hideAllHintsFromCategory = useReduxAction(hintsSlice.actions.hideAllHintsFromCategory);

  const openOptions = () => {
    AmplitudeLogger.logEvent('show-hint-options', hint);
    const options = filterFalsy([
      {
        text: translate('UIControls.hideHint'),
        run() {
          AmplitudeLogger.logEvent('hide-hint', hint);
          hideHint(hint);
        },
      },
      Object.keys(AllHiddenHintsByCategory[category]).length > 1 && {
        text: translate('UIControls.hideAllHints'),
        run() {
          AmplitudeLogger.logEvent('hide-all-hints', { category });
          hideAllHintsFromCategory(category);
        },
      },
      { text: translate('UIControls.cancel'), run() {} },
    ]);
    openActionSheet({
      options: { options: options.map(({ text }) => text), cancelButtonIndex: options.length - 1 },
      callback: (index) => options[index]?.run(),
    });
  };
  return (
    <>
      <CoreAnimations.Collapsible collapsed={isHidden}>
        <CoreView {...box} padding={10} borderRadius={10} backgroundColor="altBackground" onPress={openOptions} onLongPress={openOptions}>
          <CoreText.DescriptionLight textAlign="center" lineHeight="compact" color="text2">
            {translate(`hints.${category}.${id}` as HintKey)}
          </CoreText.DescriptionLight>
        </CoreView>
      </CoreAnimations.Collapsible>
      {isHidden && showSeparatorWhenHidden && <HorizontalSeparator />}
    </>
  );
}
