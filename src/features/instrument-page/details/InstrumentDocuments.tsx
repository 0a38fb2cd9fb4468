/*
 * Lists the documents of an instrument, each opening in the browser. The dealer and the view-only
 * state shape both the request and the final list, which a helper makes from the answer and the
 * language.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import { CoreView } from '@/core/ui/CoreView';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { ListItem } from '@/core/ui/ListItem';
import { openUrlInBrowser } from '@/core/util/openUrl';
import type { Instrument } from '@/features/instruments/instrument';
import { useIsInstrumentViewOnly } from '@/features/instruments/viewOnly';
import { useCustomerDealer } from '@/store/customer/customer';
import { getInstrumentDocumentsPayload, getInstrumentKidDocumentUrl, useGetInstrumentDocuments } from '../instrumentDetails';

export function InstrumentDocuments({ instrument }: { instrument: Instrument }) {
  const translate = useTranslate();
  const languageCode = useTranslationLanguageCode();
  const dealer = useCustomerDealer();
  const isViewOnly = useIsInstrumentViewOnly(instrument);
  const { data } = useGetInstrumentDocuments(getInstrumentDocumentsPayload(instrument, dealer, isViewOnly));
  // Runs even before there is an answer, with undefined for the documents. What it returns, not
  // the loading state, decides whether the section is shown.
  const documents = getInstrumentKidDocumentUrl(instrument, data?.documents, dealer, languageCode, isViewOnly);
  if (!documents?.length) return null;
  // The text key comes with the document and may have no translation, so a general title stands
  // behind it. It is also the React key, so it must differ between the documents of one list.
  return (
    <CoreView>
      <GroupHeader size="small" title={translate('UIControls.documents') ?? ''} />
      {documents.map(({ localizationKey, url }) => (
        <ListItem.Master
          key={localizationKey}
          title={translate([localizationKey, 'UIControls.information']) ?? ''}
          leftIcon="doc"
          rightIcon="external-link"
          rightIconSize={16}
          onPress={() => openUrlInBrowser(url)}
        />
      ))}
    </CoreView>
  );
}
