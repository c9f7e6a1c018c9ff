import { useRef, useState } from 'react';
import { Button } from 'react-native';
import type { AppThunk } from '~/actions/thunk';
import { bundleVersionSelector } from '~/state/appState';
import { useAppDispatch } from '~/ui/kit/appStore';
import { GenericBottomSheetList } from '~/ui/kit/rows/GenericBottomSheetList';
import { bottomSheetManager } from '~/ui/kit/sheet/bottomSheetManager';
import type { SheetContentProps } from '~/ui/kit/sheet/sheetOptions';
import { DebugMenuItem } from './DebugMenuItem';
import { getGeofenceDebugMenuItems } from './geofenceTools';
import { isForm, type ListActionParam, type ListForm, listForms, onSubmitListLevelAction } from './listForms';
import type { DebugMenuType, Tool } from './tool';
import { editDebugPreferencesDebugMenuItems, getDefaultDebugMenuItems } from './tools';

/** Opens the menu for staff. */
export const openDebugMenu =
  (): AppThunk =>
  (_, getState, { appSession }) => {
    const { zentryVersion = '' } = appSession.getSessionData();
    const version = `${bundleVersionSelector(getState())} (ZENTRY V${zentryVersion})`;
    const position = { initialPosition: 0.5, finalPosition: 0.9 };
    bottomSheetManager.renderBottomSheet(<DebugMenu version={version} />, position);
  };

type Props = Partial<SheetContentProps> & { version: string };

function DebugMenu({ version, close, ...sheet }: Props) {
  const dispatch = useAppDispatch();
  const [menuType, setMenuType] = useState<DebugMenuType>('DEFAULT');
  const [tools] = useState(() => ({
    DEFAULT: getDefaultDebugMenuItems(version),
    GEOFENCE: getGeofenceDebugMenuItems(),
    DEBUG_PREFERENCES: editDebugPreferencesDebugMenuItems,
  }));
  const typed = useRef<ListActionParam>({});

  const runTool = async ({ submenu, run, closeMenu }: Tool) => {
    if (closeMenu === 'before') void close?.();
    if (submenu) {
      sheet.enableBottomSheetSwipe?.(false);
      setMenuType(submenu);
    }
    try {
      if (run) await dispatch(run);
    } catch {
      // Safe to ignore: the tool has shown its own message.
    }
    if (closeMenu === 'after') void close?.();
  };

  const rowsOfTools = (menu: keyof typeof tools) =>
    tools[menu].map((tool) => {
      const isTextOnly = !tool.submenu && !tool.run;
      return <DebugMenuItem key={tool.text} text={tool.text} onPress={isTextOnly ? undefined : () => runTool(tool)} />;
    });
  const rowsOfForm = (form: ListForm) => [
    ...form.fields.map(({ name, ...field }) => (
      <DebugMenuItem
        key={name}
        {...field}
        onChangeText={(text) => {
          typed.current = { ...typed.current, [name]: text };
        }}
      />
    )),
    <Button key="submit" title="Submit" onPress={() => dispatch(onSubmitListLevelAction(form, typed.current))} />,
  ];

  return (
    <GenericBottomSheetList
      key={menuType}
      title="Debug Menu"
      {...sheet}
      lists={isForm(menuType) ? rowsOfForm(listForms[menuType]) : rowsOfTools(menuType)}
    />
  );
}
