import type { SdkTools } from '~/sdk/config/tools';
import type { ListContainer } from '~/sdk/model/lists';
import { isCollaboratorInfoListMetadata, isShareableInfoListMetadata, type ListMetadata } from '~/sdk/model/metadata';
import {
  addListCollaboratorsComplete,
  deleteLinkComplete,
  deleteListCollaboratorsComplete,
  updateShareStatusComplete,
} from '~/sdk/state/listActions';
import { SHARE_LIST_OPERATIONS, type SharingValues, SharingWriteBase } from './sharingWriteBase';

/** Creates the action from the first matching entry of the response. */
const withEntry =
  <Entry extends ListMetadata, Action>(
    isEntry: (entry: ListMetadata) => entry is Entry,
    complete: (listId: string, entry: Entry) => Action,
  ) =>
  ({ listInfo, listMetadata }: ListContainer) => {
    const entry = listMetadata?.find(isEntry);
    return entry && complete(listInfo.listId, entry);
  };

const { UPDATE_SHARE_STATUS, DELETE_LINK, DELETE_LIST_COLLABORATOR, ADD_LIST_COLLABORATOR } = SHARE_LIST_OPERATIONS;

const shareLinkSpec = {
  className: 'UpdateShareLinkStatusActivity',
  operation: UPDATE_SHARE_STATUS,
  createAction: withEntry(isShareableInfoListMetadata, updateShareStatusComplete),
};
const disableLinksSpec = {
  className: 'DeleteShareLinkActivity',
  operation: DELETE_LINK,
  createAction: withEntry(isShareableInfoListMetadata, deleteLinkComplete),
};
const removeCollaboratorSpec = {
  className: 'DeleteListCollaboratorActivity',
  operation: DELETE_LIST_COLLABORATOR,
  createAction: withEntry(isCollaboratorInfoListMetadata, deleteListCollaboratorsComplete),
};
const joinListSpec = {
  className: 'AddListCollaboratorActivity',
  operation: ADD_LIST_COLLABORATOR,
  createAction: withEntry(isCollaboratorInfoListMetadata, addListCollaboratorsComplete),
};

/** Marks the link to a list as shared. */
export class UpdateShareLinkStatusActivity extends SharingWriteBase {
  constructor(tools: SdkTools, ...values: SharingValues) {
    super(tools, shareLinkSpec, values);
  }
}

/** Turns off the links to a list. */
export class DeleteShareLinkActivity extends SharingWriteBase {
  constructor(tools: SdkTools, ...values: SharingValues) {
    super(tools, disableLinksSpec, values);
  }

  override staysQueued() {
    return false;
  }
}

/** Removes a collaborator, or leaves another customer's list. */
export class DeleteListCollaboratorActivity extends SharingWriteBase {
  constructor(tools: SdkTools, ...values: SharingValues) {
    super(tools, removeCollaboratorSpec, values);
  }

  override staysQueued() {
    return false;
  }
}

/** Joins another customer's list. */
export class AddListCollaboratorActivity extends SharingWriteBase {
  constructor(tools: SdkTools, ...values: SharingValues) {
    super(tools, joinListSpec, values);
  }

  override staysQueued() {
    return false;
  }
}
