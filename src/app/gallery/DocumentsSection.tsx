/*
 * Lists ways to open a document: a web view with or without a footer, a PDF preview and a plain
 * text, followed by a formatted time left and a small inline PDF. A table from row title to press
 * handler drives the list. The two preview rows go through one helper, which records the name of
 * the file being opened for as long as the call lasts.
 */
import { useState } from 'react';
import { getBaseURL } from '@/core/api/apiConfiguration';
import { openDocument } from '@/core/documents/openDocument';
import { openPdfPreview } from '@/core/documents/openPdfPreview';
import { PdfPreview } from '@/core/documents/PdfPreview';
import { useTimeLeftDateFormatter } from '@/core/l10n/timeLeft';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { ListItem } from '@/core/ui/ListItem';
import { Time } from '@/core/util/time';

/**
 * The name is appended as it is, so it must already be fit for a URL and have no leading slash.
 */
const getUrl = (name: string) => `${getBaseURL()}/documents/${name}`;

const Footer = ({ loaded }: { loaded: boolean }) => (
  <CoreView paddingHorizontal={20} paddingTop={10}>
    <CoreButton.Primary text="Agree" faded={!loaded} onPress={() => {}} />
  </CoreView>
);
/**
 * Lives outside the component, so the same function is handed over on every render; the opener
 * supplies the loaded flag, and the button stays faded until that is true.
 */
const renderFooter = (loaded: boolean) => <Footer loaded={loaded} />;

export function DocumentsSection() {
  // Holds the file name, not a boolean; the empty string means that nothing is being opened.
  const [isOpening, setIsOpening] = useState('');
  const formatTimeLeft = useTimeLeftDateFormatter();
  const open = async (name: string, isAsync = false) => {
    setIsOpening(name);
    await openPdfPreview({ url: getUrl(name), title: 'Document', async: isAsync });
    setIsOpening('');
  };
  // Titles are both the labels and the React keys, so they must differ; rows appear in the order
  // written here.
  const rows: Record<string, () => unknown> = {
    'Terms, with a footer': () => openDocument({ type: 'webview', url: getUrl('terms.pdf'), title: 'Terms', renderFooter }),
    'Made when it is asked for': () => open('costs.pdf', true),
    'Only for who is logged in': () => open('statement.pdf'),
    'A page': () => openDocument({ type: 'webview', url: getUrl('help.html'), title: 'Help', renderFooter }),
    'A page that can’t be shown': () => openDocument({ type: 'webview', url: 'http://zelvio.example', title: 'Help' }),
    'A text': () =>
      openDocument({
        type: 'localized',
        title: 'Consent',
        text: 'I agree that <b>my shares</b> may be lent. The borrower pays for them, and I can end it at any time.\n\n'.repeat(12),
      }),
  };
  // The time left is 51 hours and 5.5 minutes, or 2 days, 3 hours and 5 minutes with half a minute
  // to spare, so the moment between computing and formatting doesn't take a whole minute off. It
  // is counted from the current time on each render and so doesn't run down.
  return (
    <CoreScrollView contentContainerStyle={{ paddingBottom: 40 }}>
      {Object.entries(rows).map(([title, onPress]) => (
        <ListItem.RightArrow
          key={title}
          title={title}
          bottomSeparator
          loading={isOpening !== '' && title.startsWith('Made')}
          onPress={onPress}
        />
      ))}
      <CoreText.DescriptionLight margin={20}>
        Expires in {formatTimeLeft(Date.now() + 51 * Time.HOUR + 5.5 * Time.MINUTE)}
      </CoreText.DescriptionLight>
      <CoreView flexDirection="row" gap={20} padding={20}>
        <CoreView width={140} height={200} borderRadius={10} overflow="hidden">
          <PdfPreview source={getUrl('terms.pdf')} fitPolicy="width" disableScaling pointerEvents="none" loadingIndicatorSize="small" />
        </CoreView>
      </CoreView>
    </CoreScrollView>
  );
}
