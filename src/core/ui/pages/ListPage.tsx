import type { ComponentType, ReactNode } from 'react';
import { PresentationView } from '../components/PresentationView';
import { useScreenInitialLoadingAndRetry } from '../components/useScreenInitialLoadingAndRetry';
import { CoreAnimations } from '../CoreAnimations';
import { CoreButton, type CoreButtonProps } from '../CoreButton';
import { CoreFlatList, type CoreFlatListProps } from '../CoreFlatList';
import { CoreRow, CoreView } from '../CoreView';
import { Loader } from '../Loader';
import { Retry } from '../Retry';
import { DefaultScrollViewPadding } from '../scrollInsets';
import { Skeleton } from '../Skeleton';
import { type TagItem, TagsHorizontalList } from '../TagsHorizontalList';
import { PageTitle, useTitleScroll } from './pageTitle';

type Props<Item> = Pick<CoreFlatListProps<Item>, 'renderItem' | 'keyExtractor' | 'onRefresh' | 'refreshing' | 'ref' | 'getItemType'> & {
  title: string;
  filters?: { tags: readonly TagItem[]; selectedTagId?: string; onTagPress: (tag: TagItem) => void };
  /** Nothing until it is loaded. */
  data: readonly Item[] | null | undefined;
  isLoading: boolean;
  onRetry: () => void;
  /** Called when its end comes near; the next page goes on beneath. */
  onEndReached?: () => void;
  isLoadingMore?: boolean;
  /** In the size of what comes. */
  Placeholder?: ComponentType;
  /** Says what will stand here, and leads to it. */
  empty: { ImageComponent?: ComponentType; title: string; subtitle?: string; button?: CoreButtonProps };
  /** Between the title and the rows. */
  children?: ReactNode;
};

/** Rows of one kind, with all that can become of them: on their way, failed, none, more to come. */
export function ListPage<Item>({
  title,
  filters,
  data,
  isLoading,
  onRetry,
  onEndReached,
  isLoadingMore = false,
  Placeholder = RowsPlaceholder,
  empty: { button, ...empty },
  children,
  ...list
}: Props<Item>) {
  const { shouldShowRetry } = useScreenInitialLoadingAndRetry({ screenData: data, isLoading });
  const onScroll = useTitleScroll();
  const head = (
    <CoreView gap={12} paddingBottom={12}>
      <CoreView paddingHorizontal={DefaultScrollViewPadding}>
        <PageTitle>{title}</PageTitle>
      </CoreView>
      {filters && <TagsHorizontalList {...filters} scrollToSelectedTag />}
      {children}
    </CoreView>
  );
  if (shouldShowRetry) {
    return (
      <CoreView flex={1}>
        {head}
        <Retry isLoading={isLoading} onRetry={onRetry} />
      </CoreView>
    );
  }
  return (
    <CoreAnimations.FadeInOut
      flex={1}
      condition={data != null}
      FalseComponent={() => (
        <CoreView flex={1}>
          {head}
          <Placeholder />
        </CoreView>
      )}
    >
      <CoreFlatList
        {...list}
        data={data}
        onScroll={onScroll}
        onEndReached={onEndReached}
        ListHeaderComponent={head}
        ListEmptyComponent={
          <CoreView alignItems="center">
            <PresentationView {...empty} />
            {button && <CoreButton.PrimarySmall {...button} />}
          </CoreView>
        }
        ListFooterComponent={isLoadingMore ? <Loader flex="unset" marginVertical={20} /> : null}
      />
    </CoreAnimations.FadeInOut>
  );
}

/** Of rows with a picture, a name and a figure. */
export const RowsPlaceholder = () => (
  <Skeleton.Container paddingHorizontal={DefaultScrollViewPadding}>
    {[0, 1, 2, 3, 4, 5].map((row) => (
      <CoreRow key={row} gap={12} height={72}>
        <Skeleton.Skull diameter={40} />
        <CoreView flex={1} gap={8}>
          <Skeleton.Bone width="60%" height={14} />
          <Skeleton.Bone width="30%" height={10} />
        </CoreView>
        <Skeleton.Bone width={70} height={14} />
      </CoreRow>
    ))}
  </Skeleton.Container>
);
