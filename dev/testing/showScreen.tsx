import { act, render } from '@testing-library/react';
import { ComponentRegistry } from '~/start/componentRegistry';
import { AppProvider } from '~/ui/kit/AppProvider';
import { MainPageContent } from '~/ui/main/MainPageContent';
import { ComponentRegistryContext } from '~/ui/slots/ComponentInjector';
import type { TestApp } from './testApp';

/** Shows a page of a test's application, the list by itself. Returns what lets its time pass, and takes it off again. */
export function showScreen({ services, time }: TestApp, page = <MainPageContent isLoadApp />) {
  const { unmount } = render(
    <AppProvider services={services}>
      <ComponentRegistryContext value={ComponentRegistry}>{page}</ComponentRegistryContext>
    </AppProvider>,
  );
  return { leave: unmount, pass: (milliseconds: number) => act(() => time.pass(milliseconds)) };
}
