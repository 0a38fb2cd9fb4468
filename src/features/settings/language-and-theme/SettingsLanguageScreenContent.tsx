/*
 * Offers the languages and carries a choice through in two steps: first the app's own
 * translations, then the setting that the service keeps. The second step starts only if the first
 * took effect. If the service turns the choice down, the app goes back to the language it had
 * before, with a loader over the screen for as long as the whole takes.
 */
import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { setCurrentTranslationLanguageCode } from '@/core/l10n/localisation';
import { getCurrentTranslationLanguageCode } from '@/core/l10n/localisationStore';
import { useLanguagePickerData } from '@/core/l10n/useLanguagePickerData';
import { useTranslate } from '@/core/l10n/useTranslate';
import { showSomethingWentWrongAlert } from '@/core/ui/components/alerts';
import { startGlobalLoaderDebounced } from '@/core/ui/components/globalLoader';
import { SelectableList } from '@/core/ui/components/SelectableList';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { Loader } from '@/core/ui/Loader';
import { useOneAtATime } from '@/core/util/hooks';
import { useSetLanguage } from '@/features/customer-details/settingsDetails';
import { getLanguageName } from './languageNames';

/** A choice changes what is on display, and the language in which the service writes. */
export function SettingsLanguageScreenContent() {
  const translate = useTranslate();
  const { languages, setTranslationLanguageCode } = useLanguagePickerData();
  const change = async (code: string) => {
    // Has to be read before the switch, as afterwards the store holds the new code.
    const before = getCurrentTranslationLanguageCode();
    await setTranslationLanguageCode(code);
    // Success is judged by what the store now holds. If it isn't the chosen code, the service
    // isn't told, so both sides stay with what they had.
    if (getCurrentTranslationLanguageCode() !== code) return showSomethingWentWrongAlert();
    const result = await useSetLanguage.execute({ body: { language: code } });
    if (result.ok) return;
    // When the outcome is unknown, the service may have taken the new language, so the app keeps
    // it as well.
    result.error.handle();
    // Else the app would speak one language, and the service's letters another.
    if (!isOutcomeUnknown(result.error)) await setCurrentTranslationLanguageCode(before);
  };
  const choose = useOneAtATime(async (code: string) => {
    // A press on the language in use ends here, without a loader or a request.
    if (code === getCurrentTranslationLanguageCode()) return;
    const stopLoader = startGlobalLoaderDebounced('with-mask', 500);
    // In finally, so that a change that throws doesn't leave the mask over the app.
    await change(code).finally(stopLoader);
  });
  if (languages.length === 0) return <Loader />;
  return (
    <CoreScrollView>
      <SelectableList
        noScroll
        items={languages.map(({ code }) => ({ id: code, title: getLanguageName(code, translate), testID: `language-${code}` }))}
        selectedItemId={languages.find(({ selected }) => selected)?.code}
        onSelect={choose}
        topmostSeparator="hidden"
        bottommostSeparator="hidden"
      />
    </CoreScrollView>
  );
}
