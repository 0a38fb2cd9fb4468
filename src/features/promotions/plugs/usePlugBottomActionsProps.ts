/*
 * Turns a generic plug's bottom actions into the props of the bottom bar, for its screen and its
 * flyout alike. Each button brings its text, its loading state and a press that is logged and then
 * navigates; `close` is handed to the navigation hook, which decides when to call it.
 */
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { formatServiceValues } from '@/core/l10n/formatServiceValues';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { BottomActionsProps } from '@/core/ui/BottomActions';
import type { GenericPlug } from '../plugSchemas';
import { getPlugTitleKeys } from './plugContents';
import { usePlugNavigation } from './usePlugNavigation';

type Values = Readonly<Record<string, unknown>> | undefined;

export function usePlugBottomActionsProps({ name, location, params }: GenericPlug, close: () => void): BottomActionsProps | undefined {
  const { bottomActions } = params;
  const translate = useTranslate();
  const write = (key: string | undefined, values: Values) => key && translate(getPlugTitleKeys(key), formatServiceValues(values));
  // All three hooks run even for buttons that don't exist, as React needs the same hooks in the
  // same order on every render. The early return therefore has to stay below them.
  const navigations = {
    primary: usePlugNavigation(bottomActions?.primaryButton?.navigation, close),
    secondary: usePlugNavigation(bottomActions?.secondaryButton?.navigation, close),
    tertiary: usePlugNavigation(bottomActions?.tertiaryButton?.navigation, close),
  };
  if (!bottomActions) return undefined;

  const createButton = (rank: keyof typeof navigations) => {
    const button = bottomActions[`${rank}Button`];
    const { execute, isLoading } = navigations[rank];
    // Logged before the navigation starts, so a press that is then refused counts too.
    const onPress = () => {
      AmplitudeLogger.logEvent(`${location}-plug-${rank}-button-press`, { name });
      void execute();
    };
    return button && { text: write(button.text, button.textParams), onPress, loading: isLoading };
  };
  return {
    primaryButton: createButton('primary'),
    secondaryButton: createButton('secondary'),
    tertiaryButton: createButton('tertiary'),
    finePrint: write(bottomActions.finePrint, bottomActions.finePrintParams),
    description: write(bottomActions.description, bottomActions.descriptionParams),
    horizontal: bottomActions.horizontal,
  };
}
