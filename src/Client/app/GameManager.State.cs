namespace Com.Manager
{
    public sealed partial class GameManager
    {
        /// <summary>The two sides of the game, each with windows of its own.</summary>
        public enum GameState { eMain, eGaming }

        public GameState gameState { get; private set; }

        /// <summary>Goes over to the other side; the windows of this one close.</summary>
        public void SetGameState(GameState state)
        {
            gameState = state;
            if (state == GameState.eMain) WindowUI.GameOver();
            else if (state == GameState.eGaming) WindowUI.GameBegin();
        }
    }
}
