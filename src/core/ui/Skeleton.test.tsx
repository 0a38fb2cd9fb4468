import { render, screen } from '@testing-library/react';
import Color from 'color';
import { ThemesByName } from './palettes';
import { Skeleton, SkeletonColorRoot } from './Skeleton';
import { ThemeOverride } from './theme';

test('a placeholder takes the nearest colour above it', () => {
  const bone = (id: string) => <Skeleton.Bone testID={id} height={10} />;
  render(
    <>
      {bone('alone')}
      <ThemeOverride themeName="dark">
        <SkeletonColorRoot>
          {bone('in the theme')}
          <Skeleton.Container color="#ff0000">
            <Skeleton.Container>{bone('in two')}</Skeleton.Container>
            <Skeleton.Container color="#0000ff">{bone('in the inner')}</Skeleton.Container>
          </Skeleton.Container>
        </SkeletonColorRoot>
      </ThemeOverride>
    </>,
  );
  const colors = ['alone', 'in the theme', 'in two', 'in the inner'].map(
    (id) => getComputedStyle(screen.getByTestId(`${id}-skeleton-part`)).backgroundColor,
  );
  expect(colors).toEqual([
    'rgb(144, 174, 187)',
    Color(ThemesByName.dark.colors.skeleton).rgb().string(),
    'rgb(255, 0, 0)',
    'rgb(0, 0, 255)',
  ]);
});
