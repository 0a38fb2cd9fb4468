import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { getCurrentTranslationLanguageCode } from '@/core/l10n/localisationStore';
import { useLanguagePickerData } from '@/core/l10n/useLanguagePickerData';
import { useTranslate } from '@/core/l10n/useTranslate';
import { showSomethingWentWrongAlert } from '@/core/ui/components/alerts';
import { SelectableList } from '@/core/ui/components/SelectableList';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { useSetLanguage } from '@/features/customer-details/settingsDetails';
import { getLanguageName } from '../languageNames';

/** A choice changes what is on display, and the language in which the service writes. */
export function SettingsLanguageScreen() {
  const translate = useTranslate();
  const { languages, setTranslationLanguageCode } = useLanguagePickerData();
  const choose = async (code: string) => {
    const before = getCurrentTranslationLanguageCode();
    if (code === before) return;
    await setTranslationLanguageCode(code);
    if (getCurrentTranslationLanguageCode() !== code) return showSomethingWentWrongAlert();
    const result = await useSetLanguage.execute({ body: { language: code } });
    if (result.ok) return;
    result.error.handle();
    // Else the app would speak one language, and the service's letters another.
    if (!isOutcomeUnknown(result.error)) await setTranslationLanguageCode(before);
  };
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
