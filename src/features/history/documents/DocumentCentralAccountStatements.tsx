/*
 * Shows the subcategories of one category as tabs. An on-demand tab gets the on-demand view, which
 * for account statements is this component again, one level down; any other tab gets the list of
 * documents. The request yields the routes, and the tab view itself reports when the loader may
 * go.
 */
import { useMemo, useState } from 'react';
import { lazy } from '@/core/layout/lazy';
import { EmptyState } from '@/core/ui/components/EmptyState';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { Loader } from '@/core/ui/Loader';
import { Retry } from '@/core/ui/Retry';
import { TabView, type TabViewSceneProps } from '@/core/ui/tabView/TabView';
import { type DocumentCentralCategory, type DocumentCentralOnDemandParams, useGetDocumentCentralSubcategories } from '../documentCentral';
import { getDocumentCentralLocalizationKey } from '../documentNames';
import { DocumentCentralList } from './DocumentCentralList';

/** Which may be such tabs again. */
const OnDemandView = lazy<DocumentCentralOnDemandParams>(() =>
  import('./DocumentCentralOnDemandViewContent').then((module) => module.DocumentCentralOnDemandViewContent),
);

/**
 * Carries the whole category, so Scene can choose the view and pass on the id without a lookup.
 */
type Route = { key: string; tabLocalizationKey: string; category: DocumentCentralCategory };

/** A tab for each kind; one may hold further tabs. */
export function DocumentCentralAccountStatements({ parentCategoryId }: { parentCategoryId: number }) {
  const { data, error, isLoading, refresh } = useGetDocumentCentralSubcategories({ path: { categoryId: parentCategoryId } });
  const [activeRouteIndex, setActiveRouteIndex] = useState(0);
  const [isReady, setIsReady] = useState(false);
  // Rebuilt only when data changes, so a change of tab doesn't hand the tab view a new array. The
  // key is the category's name, so names have to differ within one parent.
  const routes = useMemo(
    (): Route[] =>
      (data ?? []).map((category) => ({
        key: category.name,
        tabLocalizationKey: getDocumentCentralLocalizationKey(category.name),
        category,
      })),
    [data],
  );
  if (error && !data) return <Retry onRetry={refresh} isLoading={isLoading} />;
  if (data?.length === 0) return <EmptyState textKey="documents.empty" />;
  // Without data there are no routes and no tab view to call onReadyForPresentation, so isReady
  // stays false and the loader covers the first request too.
  return (
    <CoreAnimations.FadeInOut flex={1} condition={isReady} FalseComponent={Loader}>
      {routes.length > 0 && (
        <TabView
          routes={routes}
          activeRouteIndex={activeRouteIndex}
          onRouteIndexChange={setActiveRouteIndex}
          RouteComponent={Scene}
          onReadyForPresentation={() => setIsReady(true)}
        />
      )}
    </CoreAnimations.FadeInOut>
  );
}

const Scene = ({ route: { category } }: TabViewSceneProps<Route>) =>
  category.isOnDemand ? (
    <OnDemandView tabName={category.name} categoryId={category.id} />
  ) : (
    <DocumentCentralList tabName={category.name} categoryId={category.id} />
  );
