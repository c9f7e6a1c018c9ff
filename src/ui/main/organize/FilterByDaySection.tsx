import { useSelector } from 'react-redux';
import { setActiveProvider } from '~/actions/organize/activeProvider';
import { DAY_OPTIONS } from '~/lists/organization';
import { FilterByDaysProvider } from '~/lists/providers';
import { getLocalizedConstants } from '~/resources/constants';
import { orgFilteringByDaySelector } from '~/state/preference';
import { useAppDispatch } from '~/ui/kit/appStore';
import { BottomSheetSectionSubHeader } from './BottomSheetSection';
import { SheetOption } from './SheetOption';

/** Filters by the time of the last change. Only one option can be selected; a second tap clears it. */
export function FilterByDaySection() {
  const dispatch = useAppDispatch();
  const chosen = useSelector(orgFilteringByDaySelector);
  const texts = getLocalizedConstants();
  return (
    <>
      <BottomSheetSectionSubHeader title={texts.FILTER_ADDED} />
      <SheetOption
        label={texts.FILTER_ALL}
        separator=" "
        isSelected={chosen.length === 0}
        onPress={() => dispatch(setActiveProvider('ORGANIZATION_FEATURE_FILTERING_CLEAR', FilterByDaysProvider))}
      />
      {DAY_OPTIONS.map((option) => (
        <SheetOption
          key={option}
          label={texts[option]}
          separator=" "
          isSelected={chosen.includes(option)}
          onPress={() => dispatch(setActiveProvider('ORGANIZATION_FEATURE_CHANGE', FilterByDaysProvider, option))}
        />
      ))}
    </>
  );
}
