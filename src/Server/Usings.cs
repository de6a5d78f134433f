global using ClientLogic.GameCommon;
global using Cmd = ClientLogic.NetPacket.PDClientToWorldClientCS.CMD_DEFINE;
global using Reply = ClientLogic.NetPacket.PDWorldClientToClientSC.CMD_DEFINE;
global using RunOption = ClientLogic.Logic.GAME_BEHAVIOR_TYPE;
global using BuildOption = ClientLogic.Logic.BuildOption;
global using PacketId = ClientLogic.NetPacket.GAME_PACKET_LIST;
