/** The chips for sorting and grouping. Unavailable ones explain why. */
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { setActiveProvider } from '~/actions/organize/activeProvider';
import { BOTTOMSHEET_SUFFIX, SORT_LIST_PREFERENCE_ID, type Sorting } from '~/lists/organization';
import type { OrgProvider } from '~/lists/providers';
import { getLocalizedConstants, getLocalizedString } from '~/resources/constants';
import {
  activeProvidersSelector,
  orgProviderDisableConditionSelector,
  orgProvidersSelector,
} from '~/selectors/organization';
import { useAppDispatch } from '~/ui/kit/appStore';
import { OrgInfoTooltip } from './OrgInfoTooltip';
import { SheetOption } from './SheetOption';

export function SortingOptions() {
  const dispatch = useAppDispatch();
  return (
    <Options
      providers={useSelector(orgProvidersSelector).sorting}
      disabledReason={getLocalizedConstants().INSTORE_SORTING_TOOLTIP}
      onPress={(provider) =>
        dispatch(setActiveProvider('ORGANIZATION_FEATURE_CHANGE', provider, additionalPayloadOf(provider.type)))
      }
    />
  );
}

/** Keeps the older menus in sync, and remembers the order to restore when the customer has left the store. */
const additionalPayloadOf = (type: Sorting) => ({
  sortPreferenceId: SORT_LIST_PREFERENCE_ID[type],
  ...(type !== 'IN_STORE' && { sortingCustomerOverride: type }),
});

export function GroupingOptions() {
  const dispatch = useAppDispatch();
  return (
    <Options
      providers={useSelector(orgProvidersSelector).grouping}
      disabledReason={getLocalizedConstants().INSTORE_CATEGORY_TOOLTIP}
      onPress={(provider, isActive) =>
        dispatch(
          setActiveProvider(isActive ? 'ORGANIZATION_FEATURE_GROUPING_CLEAR' : 'ORGANIZATION_FEATURE_CHANGE', provider),
        )
      }
    />
  );
}

type OptionsProps<Type extends string> = {
  providers: readonly (OrgProvider & { readonly type: Type })[];
  disabledReason: string;
  onPress: (provider: OrgProvider & { readonly type: Type }, isActive: boolean) => void;
};

function Options<Type extends string>({ providers, disabledReason, onPress }: OptionsProps<Type>) {
  const activeTypes: readonly string[] = useSelector(activeProvidersSelector).map(({ type }) => type);
  const conditions = useSelector(orgProviderDisableConditionSelector);
  return providers.map((provider) => {
    const isActive = activeTypes.includes(provider.type);
    const isDisabled = provider.isDisabled?.(conditions) ?? false;
    return (
      <View key={provider.type + BOTTOMSHEET_SUFFIX} style={styles.option}>
        <SheetOption
          label={getLocalizedString(provider.type)}
          isSelected={isActive}
          isDisabled={isDisabled}
          onPress={() => onPress(provider, isActive)}
        />
        <OrgInfoTooltip text={disabledReason} shouldShow={isDisabled} />
      </View>
    );
  });
}

const styles = StyleSheet.create({ option: { flexShrink: 1, flexDirection: 'row', alignItems: 'center' } });
