import { type ComponentType, createContext, createElement, type ReactNode, useContext } from 'react';
import { useSelector } from 'react-redux';
import { featureStore } from '~/core/features/current';
import { type Treatments, trivexTreatmentSelector } from '~/state/remoteConfig';
import type { IAppState } from '~/state/state';
import { useAppStore } from '~/ui/kit/appStore';
import { type ComponentRegistry, NullComponent, type RegistryEntry, type SlotName, type SlotProps } from './slots';

/** The components for all slots, provided around the whole page. Without a provider, all slots are empty. */
export const ComponentRegistryContext = createContext<Partial<ComponentRegistry>>({});

type ComponentInjectorOwnProps<Name extends SlotName> = {
  inject: { readonly name: Name; readonly passThroughProps: SlotProps[Name] };
  children?: ReactNode;
};

/** Renders a slot with the component that the registry currently selects for it. */
export function ComponentInjector<Name extends SlotName>({ inject, children }: ComponentInjectorOwnProps<Name>) {
  const { name, passThroughProps } = inject;
  const entry = useContext(ComponentRegistryContext)[name];
  const treatments = useSelector(trivexTreatmentSelector);
  const { getState } = useAppStore();
  const component = entry ? getRegisteredComponent(entry, treatments, getState()) : NullComponent;
  return createElement(component, passThroughProps, children);
}

export function getRegisteredComponent<Props>(
  { component }: RegistryEntry<Props>,
  treatments: Treatments | null,
  state: IAppState,
): ComponentType<Props> {
  switch (component.type) {
    case 'Component':
      return component.value;
    case 'Feature': {
      const { selector, value } = component.value.featureStore;
      return value[featureStore()[selector](state) ? 'true' : 'false'];
    }
    case 'Trivex': {
      const { trivex, treatments: components } = component.value;
      return treatments?.[trivex] === 'T1' ? components.T1 : components.default;
    }
  }
}
