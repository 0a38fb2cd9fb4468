import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useTranslate } from '@/core/l10n/useTranslate';
import { infoFlyout } from '@/core/ui/components/infoFlyout';
import { CoreView } from '@/core/ui/CoreView';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { type TagItem, TagsHorizontalList } from '@/core/ui/TagsHorizontalList';
import type { InstitutionalPieGroup } from '@/features/pies/pieSchemas';
import { getInstitutionalPieLoggingParams } from '../institutionalPieLogging';

type Props = {
  pieGroup: InstitutionalPieGroup;
  pieId?: number;
  sourceUI: string;
  /** Without it the variants are only named. */
  onVariantSelected?: (tag: { id: string }) => void;
};

export function InstitutionalPieVariantPicker({ pieGroup, pieId, sourceUI, onVariantSelected }: Props) {
  const translate = useTranslate();
  const explain = infoFlyout.useOpen(() => {
    if (pieId !== undefined) {
      const params = getInstitutionalPieLoggingParams(pieGroup, pieId, sourceUI);
      AmplitudeLogger.logEvent('institutional-pie-details-pie-variant-info-opened', params);
    }
    return { title: translate('institutional-pie.pie-variant.plural'), text: translate('institutional-pie.pie-variant.description') };
  });
  if (pieGroup.pieVariants.length <= 1 || pieId === undefined) return null;
  const choose = (tag: TagItem) => {
    if (!onVariantSelected || tag.id === String(pieId)) return;
    onVariantSelected(tag);
    const params = getInstitutionalPieLoggingParams(pieGroup, Number(tag.id), sourceUI);
    AmplitudeLogger.logEvent('institutional-pie-details-pie-variant-changed', params);
  };
  return (
    <CoreView>
      <GroupHeader
        title={translate('institutional-pie.pie-variant.singular')}
        titleIcon="info-small"
        titleIconSize={16}
        onTitlePress={explain}
      />
      <CoreView opacity={onVariantSelected ? 1 : 0.5}>
        <TagsHorizontalList
          tags={pieGroup.pieVariants.map(({ id, name }) => ({
            id: String(id),
            props: { text: translate(`institutional-pie.v2.variant.${name}`) ?? name, stroke: true, testID: `pie-variant-${name}` },
          }))}
          selectedTagId={String(pieId)}
          onTagPress={onVariantSelected && choose}
          scrollToSelectedTag
        />
      </CoreView>
    </CoreView>
  );
}
