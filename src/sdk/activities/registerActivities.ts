import type { ActivityClasses } from './activityUtility';
import { GetCsrfTokenActivity } from './csrfToken';
import { GetListItemsActivity } from './items/reads/getListItems';
import { GetAllListItemsByIdV2Activity, GetPaginatedListItemsByIdV2Activity } from './items/reads/getListItemsV2';
import { AddListItemActivity } from './items/writes/addListItem';
import { CreateListItemBatchV2Activity } from './items/writes/createListItemBatchV2';
import { DeleteListItemActivity, DeleteListItemV2Activity } from './items/writes/deleteListItem';
import { UpdateListItemActivity } from './items/writes/updateListItem';
import { UpdateListItemV2Activity } from './items/writes/updateListItemV2';
import { ClearListActivity } from './lists/clearList';
import { CreateListActivity, CreateListV2Activity } from './lists/createList';
import { DeleteListActivity, DeleteListV2Activity } from './lists/deleteList';
import { GetListsV2Activity } from './lists/getLists';
import { UpdateListActivity, UpdateListV2Activity } from './lists/updateList';
import { MetricActivity } from './metricEvent';
import { GetListOfStoresActivity, ResetPostalCodeActivity } from './places/fetchStores';
import { SubscribeStoreLocationActivity, UnsubscribeStoreLocationActivity } from './places/subscribeStore';
import {
  AddListCollaboratorActivity,
  DeleteListCollaboratorActivity,
  DeleteShareLinkActivity,
  UpdateShareLinkStatusActivity,
} from './sharing/sharingWrites';
import { SyncListV2Activity } from './syncList';

/** Activity classes by stored name. Phones have these names in storage, so a renamed class keeps its old one, too. */
export const activityClasses = {
  AddListItemActivity,
  CreateListItemBatchV2Activity,
  CreateListActivity,
  DeleteListActivity,
  DeleteListItemActivity,
  DeleteListItemV2Activity,
  GetListItemsActivity,
  GetListOfStoresActivity,
  ResetPostalCodeActivity,
  MetricActivity,
  SubscribeStoreLocationActivity,
  UnsubscribeStoreLocationActivity,
  UpdateListActivity,
  UpdateListItemActivity,
  UpdateListItemBaseActivity: UpdateListItemActivity,
  UpdateListItemV2Activity,
  UpdateShareLinkStatusActivity,
  DeleteShareLinkActivity,
  DeleteListCollaboratorActivity,
  AddListCollaboratorActivity,
  GetCsrfTokenActivity,
  CreateListV2Activity,
  UpdateListV2Activity,
  DeleteListV2Activity,
  ClearListActivity,
  GetListsV2Activity,
  GetPaginatedListItemsByIdV2Activity,
  GetAllListItemsByIdV2Activity,
  SyncListV2Activity,
} satisfies ActivityClasses;
