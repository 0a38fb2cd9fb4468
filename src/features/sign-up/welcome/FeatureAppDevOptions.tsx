/*
 * Lets the user of the internal app choose the environment and the version numbers to present. The
 * choices lie in one local storage entry, featureAppDevOptions: the inputs and the list write to
 * it through change, and the components read it with useLocalStorageValue, so they keep no state
 * of their own. The third button opens a flyout that belongs to the settings.
 */
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { useLocalStorageValue } from '@/core/storage/localStorageClient';
import { selectableList } from '@/core/ui/components/selectableListFlyout';
import { CoreButton, type CoreButtonProps } from '@/core/ui/CoreButton';
import { CoreText, type CoreTextProps } from '@/core/ui/CoreText';
import { CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { CoreInput } from '@/core/ui/inputs/CoreInput';
import { type BackendEnv, BackendEnvSchema, BackendEnvs } from '@/core/util/backendEnvs';
import { capitalise } from '@/core/util/text';
import { requestOptionsFlyout } from '@/features/settings/requestOptionsFlyout';

type Options = ReturnType<typeof appLocalStorage.get<'featureAppDevOptions'>>;

const change = (options: Options) =>
  appLocalStorage.update('featureAppDevOptions', ({ value }) => {
    // Merges, so choosing an environment leaves the versions as they were. Keys set to undefined
    // are copied as well, which is how an emptied input clears an earlier version.
    Object.assign(value, options);
  });

/**
 * Gives undefined for an id that fits no case, and the list below then shows the raw id.
 * "123-feature" becomes "Feature 123", while "feature-123" has no text.
 */
export function getEnvironmentText(environment: string): string | undefined {
  if (environment === 'live') return 'Production';
  if (environment === 'pt') return 'Performance testing environment';
  if (environment === 'staging' || environment === 'testing') return capitalise(environment);
  const feature = /^(\d+)-feature$/.exec(environment)?.[1];
  return feature && `Feature ${feature}`;
}

const DevOptionsButtonText = (props: CoreTextProps) => <CoreText.Master {...props} fontSize={13} weight={500} lineHeight={30} />;

const DevOptionsButton = (props: CoreButtonProps) => (
  <CoreButton.SecondaryTiny {...props} height={30} loaderIndicatorSize="large" TextComponent={DevOptionsButtonText} />
);

/**
 * The keys are the names under which the versions are stored; an entry here gives the flyout one
 * more input.
 */
const versions = { appVersion: 'App version', buildNumber: 'Build number', osVersion: 'System version' } as const;

function VersionsFlyoutContent() {
  const options = useLocalStorageValue(appLocalStorage, 'featureAppDevOptions');
  return (
    <CoreView padding={20} gap={10}>
      {(Object.keys(versions) as (keyof typeof versions)[]).map((name) => (
        <CoreInput.Outlined
          key={name}
          label={versions[name]}
          value={options[name] ?? ''}
          onChange={(text) => void change({ [name]: text || undefined })}
        />
      ))}
    </CoreView>
  );
}

const versionsFlyout = registerFlyout({
  id: 'featureAppDevOptionsVersions',
  header: { getTitle: () => 'Versions' },
  content: VersionsFlyoutContent,
  shouldAvoidKeyboard: true,
});

/** In the internal app: which service it speaks to, and as what it presents itself. */
export function FeatureAppDevOptions(props: Pick<CoreViewProps, 'style'>) {
  // Nothing stored counts as live, for the button's text as for the item selected when the list
  // opens.
  const { backendEnv = 'live' } = useLocalStorageValue(appLocalStorage, 'featureAppDevOptions');
  const environments = selectableList.useOpen(() => ({
    title: 'Environment',
    items: BackendEnvs.map((id: BackendEnv) => ({ id, title: getEnvironmentText(id) ?? id })),
    initialSelectedItemId: backendEnv,
    onItemSelect: (id) => void change({ backendEnv: BackendEnvSchema.parse(id) }),
  }));
  return (
    <CoreView {...props} flexDirection="row" gap={8}>
      <DevOptionsButton text={getEnvironmentText(backendEnv)} onPress={environments} />
      <DevOptionsButton text="Versions" onPress={versionsFlyout.useOpen()} />
      <DevOptionsButton text="Requests" onPress={requestOptionsFlyout.useOpen()} />
    </CoreView>
  );
}
