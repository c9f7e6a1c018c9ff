import { useEffect, useState } from 'react';
import { Dimensions, Platform } from 'react-native';
import type { AppThunk } from '~/actions/thunk';
import { chromeInfo } from '~/platform/chromeInfo';
import { isCLMIngress } from '~/state/shopping/clmStoreConfig';
import { useAppDispatch } from '~/ui/kit/appStore';
import { type ChromeInsets, noInsets, readChromeInsets } from './chromeInsets';

/** Returns the insets for the Bazro app on iOS, the only one that draws over the page. */
export function useChromeInsets(): ChromeInsets {
  const dispatch = useAppDispatch();
  const [insets, setInsets] = useState(noInsets);
  useEffect(() => {
    if (Platform.OS === 'ios') dispatch(fetchChromeInsets()).then(setInsets, () => undefined);
  }, [dispatch]);
  return insets;
}

const fetchChromeInsets =
  (): AppThunk<Promise<ChromeInsets>> =>
  async (_, getState, { applicationContext }) => {
    if (applicationContext.getAppInfoModule().APP_NAME !== 'Bazro') return noInsets;
    const windowHeight = Dimensions.get('window').height;
    return readChromeInsets({ chromeInfo: chromeInfo(), windowHeight, isClmIngress: isCLMIngress(getState()) });
  };
