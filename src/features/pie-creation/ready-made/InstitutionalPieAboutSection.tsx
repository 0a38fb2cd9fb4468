/*
 * Shows the provider's description, avatar and small-print disclaimer in a collapsible section.
 * Both texts are looked up by keys built from `providerName`, so a new provider needs texts and no
 * code.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Skeleton } from '@/core/ui/Skeleton';
import { InstitutionalPieBrandAvatar } from '@/features/pies/InstitutionalPieBrandAvatar';
import { PieCollapsibleSection } from './PieCollapsibleSection';

/** Who makes the pie, and what they have to say about its risks. */
export function InstitutionalPieAboutSection({ providerName = '' }: { providerName?: string }) {
  const translate = useTranslate();
  const description = translate(`institutional-pie.about.provider.${providerName}.description`);
  const disclaimer = translate(`institutional-pie.provider.${providerName}.disclaimer`);
  // Without a name the provider isn't known yet, so the section stays and shows two bones. With a
  // name but neither text there is nothing to tell, and it disappears. One text is enough to keep
  // it. This relies on `translate` giving something falsy for a key without a text.
  if (providerName && !description && !disclaimer) return null;
  return (
    <PieCollapsibleSection title={translate('institutional-pie.about.title')}>
      <CoreView paddingHorizontal={20} paddingBottom={10} gap={15}>
        <CoreRow gap={15}>
          <CoreView flex={1} gap={8}>
            {description && <CoreText.DescriptionLight>{description}</CoreText.DescriptionLight>}
            {!providerName && (
              <>
                <Skeleton.Bone height={16} />
                <Skeleton.Bone height={16} />
              </>
            )}
          </CoreView>
          <InstitutionalPieBrandAvatar name={providerName} size={50} round />
        </CoreRow>
        {disclaimer && <CoreText.FinePrint color="text2">{disclaimer}</CoreText.FinePrint>}
      </CoreView>
    </PieCollapsibleSection>
  );
}
