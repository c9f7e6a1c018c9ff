import { act, render } from '@testing-library/react';
import { ComponentRegistry } from '~/start/componentRegistry';
import { AppProvider } from '~/ui/kit/AppProvider';
import { MainPageContent } from '~/ui/main/MainPageContent';
import { ComponentRegistryContext } from '~/ui/slots/ComponentInjector';
import type { TestApp } from './testApp';

/** Renders a page of a test app, by default the main page. `pass` advances the time, and `leave` unmounts the page. */
export function showScreen({ services, time }: TestApp, page = <MainPageContent isLoadApp />) {
  const { unmount } = render(
    <AppProvider services={services}>
      <ComponentRegistryContext value={ComponentRegistry}>{page}</ComponentRegistryContext>
    </AppProvider>,
  );
  return { leave: unmount, pass: (milliseconds: number) => act(() => time.pass(milliseconds)) };
}
