/*
 * Shows a document as a row, either within a card or in a plain list, and opens it when pressed.
 * Both variants draw the same DocumentRow, which takes its texts from the document and hands the
 * press to openDocumentCentralDocument. That function picks the viewer by the document's content
 * type and, for the remaining ones, by whether the address leads to a PDF file.
 */
import { openDocument } from '@/core/documents/openDocument';
import { openPdfPreview } from '@/core/documents/openPdfPreview';
import { formatServiceValues } from '@/core/l10n/formatServiceValues';
import type { Translate } from '@/core/l10n/translate';
import { useTranslate } from '@/core/l10n/useTranslate';
import { infoFlyout } from '@/core/ui/components/infoFlyout';
import { CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { ListItem, type ListItemProps } from '@/core/ui/ListItem';
import { Skeleton } from '@/core/ui/Skeleton';
import { isUrlToPdfFile } from '@/core/util/urls';
import type { DocumentCentralDocument } from './documentCentral';
import { extractFileNameFromDocumentNameKey, getDocumentTitle } from './documentNames';

type Props = Pick<CoreViewProps, 'marginHorizontal'> & {
  /** Absent while it loads. */
  document?: DocumentCentralDocument;
  /**
   * The first and the last row round the outer corners of the card; a row that is both rounds all
   * four.
   */
  isFirstItem: boolean;
  isLastItem: boolean;
  sourceUI: string;
};

/**
 * The parameters are formatted before they are put into the text. A key without a translation
 * gives an empty string.
 */
const getText = ({ key, params }: { key: string; params?: Record<string, unknown> }, translate: Translate): string =>
  translate(key, formatServiceValues(params)) ?? '';

/** Whatever a document is: a file, a page, a text, or the reason why there is none. */
async function openDocumentCentralDocument(document: DocumentCentralDocument, translate: Translate): Promise<void> {
  const title = getDocumentTitle(document, translate);
  // The order matters: here the content is a text key with parameters, while the last two branches
  // take it for an address. Both special types must be dealt with before isUrlToPdfFile is asked.
  if (document.contentType === 'LOCALIZED') {
    openDocument({ type: 'localized', title, text: getText(document.content, translate) });
  } else if (document.contentType === 'NOT_AVAILABLE') {
    // Such a document has no content to open, so its information is shown as the reason.
    await infoFlyout.open({ title, text: getText(document.information, translate) });
  } else if (isUrlToPdfFile(document.content)) {
    await openPdfPreview({ url: document.content, title, fileName: extractFileNameFromDocumentNameKey(document), async: true });
  } else {
    openDocument({ type: 'webview', url: document.content, title });
  }
}

/**
 * The remaining props are spread last and hold just the separators and the test id, which is where
 * the two variants differ.
 */
function DocumentRow({
  document,
  ...props
}: Pick<ListItemProps, 'topSeparator' | 'bottomSeparator' | 'testID'> & { document: DocumentCentralDocument }) {
  const translate = useTranslate();
  return (
    <ListItem.RightArrow
      title={getDocumentTitle(document, translate)}
      description={document.description && getText(document.description, translate)}
      leftIcon={document.icon ?? 'doc'}
      onPress={() => openDocumentCentralDocument(document, translate)}
      {...props}
    />
  );
}

/** One of the rows of a card. */
function V2({ document, isFirstItem, isLastItem, marginHorizontal, sourceUI }: Props) {
  // Each row draws its own part of the card: the first of three gets 20 at the top and 0 at the
  // bottom, the middle one 0 and 0, the last 0 and 20.
  const [top, bottom] = [isFirstItem ? 20 : 0, isLastItem ? 20 : 0];
  return (
    <CoreView
      marginHorizontal={marginHorizontal}
      backgroundColor="altBackground"
      borderTopLeftRadius={top}
      borderTopRightRadius={top}
      borderBottomLeftRadius={bottom}
      borderBottomRightRadius={bottom}
      overflow="hidden"
    >
      {document ? (
        <DocumentRow document={document} bottomSeparator={!isLastItem} testID={`${sourceUI}-document`} />
      ) : (
        <CoreView height={72} padding={20} justifyContent="center" gap={8}>
          <Skeleton.Bone width="60%" height={14} />
          <Skeleton.Bone width="30%" height={10} />
        </CoreView>
      )}
    </CoreView>
  );
}

/** A row of a plain list. */
const Deprecated = ({
  document,
  hasTopSeparator,
  sourceUI,
}: {
  /**
   * Required here, unlike in V2: this variant has no skeleton, so it can be drawn only once the
   * document is there.
   */
  document: DocumentCentralDocument;
  hasTopSeparator: boolean;
  sourceUI: string;
}) => <DocumentRow document={document} topSeparator={hasTopSeparator} testID={`${sourceUI}-document`} />;

export const DocumentItem = { V2, Deprecated };
