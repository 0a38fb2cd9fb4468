import { extractFileNameFromDocumentNameKey, getDocumentTitle } from '@/core/documents/documentNames';
import { openDocument } from '@/core/documents/openDocument';
import { openPdfPreview } from '@/core/documents/openPdfPreview';
import { useTranslate } from '@/core/l10n/useTranslate';
import { infoFlyout } from '@/core/ui/components/infoFlyout';
import { CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { ListItem } from '@/core/ui/ListItem';
import { Skeleton } from '@/core/ui/Skeleton';
import { useColors } from '@/core/ui/theme';
import { isUrlToPdfFile } from '@/core/util/urls';
import type { DocumentCentralDocument } from './documentCentral';

type Props = Pick<CoreViewProps, 'marginHorizontal'> & {
  /** Absent while it loads. */
  document?: DocumentCentralDocument;
  isFirstItem: boolean;
  isLastItem: boolean;
  sourceUI: string;
};

/** One of the rows of a card. */
function V2({ document, isFirstItem, isLastItem, marginHorizontal, sourceUI }: Props) {
  const translate = useTranslate();
  const { altBackground } = useColors();
  const open = async () => {
    if (!document) return;
    const title = getDocumentTitle(document, translate);
    if (document.contentType === 'LOCALIZED') {
      openDocument({ type: 'localized', title, text: translate(document.content.key, document.content.params) ?? '' });
    } else if (document.contentType === 'NOT_AVAILABLE') {
      await infoFlyout.open({ title, text: translate(document.information.key, document.information.params) ?? '' });
    } else if (isUrlToPdfFile(document.content)) {
      await openPdfPreview({ url: document.content, title, fileName: extractFileNameFromDocumentNameKey(document), async: true });
    } else {
      openDocument({ type: 'webview', url: document.content, title });
    }
  };
  const [top, bottom] = [isFirstItem ? 20 : 0, isLastItem ? 20 : 0];
  return (
    <CoreView
      marginHorizontal={marginHorizontal}
      backgroundColor={altBackground}
      borderTopLeftRadius={top}
      borderTopRightRadius={top}
      borderBottomLeftRadius={bottom}
      borderBottomRightRadius={bottom}
      overflow="hidden"
    >
      {document ? (
        <ListItem.RightArrow
          title={getDocumentTitle(document, translate)}
          description={document.description && translate(document.description.key, document.description.params)}
          leftIcon={document.icon ?? 'doc'}
          onPress={open}
          bottomSeparator={!isLastItem}
          testID={`${sourceUI}-document`}
        />
      ) : (
        <CoreView height={72} padding={20} justifyContent="center" gap={8}>
          <Skeleton.Bone width="60%" height={14} />
          <Skeleton.Bone width="30%" height={10} />
        </CoreView>
      )}
    </CoreView>
  );
}

export const DocumentItem = { V2 };
