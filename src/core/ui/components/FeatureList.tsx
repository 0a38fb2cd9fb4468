import { useMemo } from 'react';
import { isTakenOut, translateIfComplete } from '@/core/l10n/translate';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText, type CoreTextProps } from '../CoreText';
import { CoreView, type CoreViewProps } from '../CoreView';
import { ListItem } from '../ListItem';

type FeatureItem = { title: string; description?: string };
type RowLook = { icon?: 'check' | 'info'; onTitleLinkPress?: CoreTextProps['onLinkPress'] };

/** As many as there are texts, so that the service can add some. A title whose figure isn't known may have a short one without it. */
export function useFeatureListItems(id: string, translateParams?: Record<string, string>): FeatureItem[] {
  const translate = useTranslate();
  const items: FeatureItem[] = [];
  const first = `feature-list.${id}.items.1.title`;
  for (;;) {
    const n = items.length + 1;
    const key = `feature-list.${id}.items.${n}.title`;
    const title = isTakenOut(key, first) ? undefined : translateIfComplete([key, `${key}.short`], translateParams ?? {});
    if (!title) return items;
    const description = `feature-list.${id}.items.${n}.description`;
    items.push({ title, description: isTakenOut(description, first) ? undefined : translate(description, translateParams) });
  }
}

type Props = Pick<CoreViewProps, 'marginTop' | 'marginBottom' | 'marginVertical'> & {
  /** Of its texts. */
  id: string;
  translateParams?: Record<string, string>;
  /** Numbers the rows. */
  ordered?: boolean;
  listItemIcon?: RowLook['icon'];
  onTitleLinkPress?: RowLook['onTitleLinkPress'];
};

/** What something offers, or how it goes. */
export function FeatureList({ id, translateParams, ordered, listItemIcon, onTitleLinkPress, ...margins }: Props) {
  const items = useFeatureListItems(id, translateParams);
  return (
    <CoreView width="100%" gap={10} {...margins}>
      {items.map((item, index) => (
        <FeatureListItem
          key={index}
          item={item}
          n={ordered ? index + 1 : undefined}
          icon={listItemIcon}
          onTitleLinkPress={onTitleLinkPress}
        />
      ))}
    </CoreView>
  );
}

export function FeatureListItem({ item, n, ...look }: RowLook & { item: FeatureItem; n?: number }) {
  const Badge = useMemo(() => (n === undefined ? undefined : () => <FeatureListOrderedListItemBadge n={n} />), [n]);
  return <ListItem.Feature markup {...item} {...look} LeftColumnContentComponent={Badge} />;
}

export function FeatureListOrderedListItemBadge({ n }: { n: number }) {
  return (
    <CoreText.Master
      width={24}
      height={24}
      borderRadius={12}
      overflow="hidden"
      margin={4}
      backgroundColor="brand"
      color="mainBackground"
      fontSize={14}
      weight={400}
      lineHeight={24}
      textAlign="center"
    >
      {n}
    </CoreText.Master>
  );
}
