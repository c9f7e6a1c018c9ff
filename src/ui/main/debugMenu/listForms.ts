import { onClearList, onCreateList, onDeleteList, onUpdateList } from '~/actions/lists/changeLists';
import type { AppThunk } from '~/actions/thunk';
import type { IFullList, ListContainer } from '~/sdk/model/lists';
import { listSelector } from '~/selectors/currentList';
import type { DebugMenuType } from './tool';

/** What was typed into a form. */
export type ListActionParam = {
  readonly listName?: string;
  readonly customerId?: string;
  readonly listId?: string;
  readonly listStatus?: string;
};

export type ListForm = {
  readonly fields: readonly {
    readonly text: string;
    readonly placeholder: string;
    readonly name: keyof ListActionParam;
  }[];
  /** Returns `undefined` if a required field is empty. `list` is the one with the typed id, if this device has it. */
  readonly submit: (typed: ListActionParam, list: IFullList | undefined) => AppThunk<Promise<void>> | undefined;
};

const customerId = { text: 'Enter Customer Id', placeholder: 'test CID', name: 'customerId' } as const;
const listId = (text: string) => ({ text, placeholder: 'test id', name: 'listId' }) as const;
const listName = (text: string) => ({ text, placeholder: 'test name', name: 'listName' }) as const;

const withoutItems = ({ listInfo, listMetadata }: IFullList): ListContainer => ({ listInfo, listMetadata });

export const listForms = {
  CREATE_LIST: {
    fields: [listName('Enter list name'), customerId],
    submit: (typed) =>
      typed.listName && typed.customerId ? onCreateList(typed.listName, typed.customerId) : undefined,
  },
  DELETE_LIST: {
    fields: [listId('Enter list Id to delete')],
    submit: (_, list) => list && onDeleteList(withoutItems(list)),
  },
  CLEAR_LIST: {
    fields: [listId('Enter list Id to clear'), customerId],
    submit: (typed, list) => (list && typed.customerId ? onClearList(list, typed.customerId) : undefined),
  },
  UPDATE_LIST: {
    fields: [
      listId('Enter list Id to update'),
      listName('Enter list name to update'),
      { text: 'Enter the status (ACTIVE/ARCHIVED)', placeholder: 'ACTIVE', name: 'listStatus' },
    ],
    submit({ listName, listStatus }, list) {
      if (!list || !(listName || listStatus)) return;
      const changes = { ...(listName && { listName }), ...(listStatus && { listStatus }) };
      const before = withoutItems(list);
      return onUpdateList({ ...before, listInfo: { ...before.listInfo, ...changes } }, before);
    },
  },
} satisfies { [Menu in DebugMenuType]?: ListForm };

export const isForm = (menu: DebugMenuType): menu is keyof typeof listForms => menu in listForms;

export const onSubmitListLevelAction =
  ({ submit }: ListForm, typed: ListActionParam): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const change = submit(typed, typed.listId ? listSelector(getState(), typed.listId) : undefined);
    if (change) await dispatch(change);
  };
